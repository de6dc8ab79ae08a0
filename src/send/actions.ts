import { createAction } from '@reduxjs/toolkit'

export const sendPaymentSuccess = createAction('SEND/SEND_PAYMENT_SUCCESS')
