/** The quick actions of the home tab, in their default order. */
export enum HomeActionName {
  Send = 'Send',
  Receive = 'Receive',
  Add = 'Add',
  Swap = 'Swap',
  Withdraw = 'Withdraw',
}
