interface InquiryRequest {
  templateId: string
  /** What the vendor files the result under. */
  referenceId: string
  environment: 'sandbox' | 'production'
  iosTheme: object
}

/** `status` is the vendor's word: "completed", "failed", … */
export type InquiryResult = { inquiryId: string; status: string } | 'canceled'

/** Hands the screen to Persona, where the user shows who they are. Fails when that breaks down. */
export async function runInquiry(request: InquiryRequest): Promise<InquiryResult> {
  const { Environment, Inquiry } = await import('react-native-persona')
  const isLive = request.environment === 'production'
  return new Promise((resolve, reject) =>
    Inquiry.fromTemplate(request.templateId)
      .referenceId(request.referenceId)
      .environment(isLive ? Environment.PRODUCTION : Environment.SANDBOX)
      .iosTheme(request.iosTheme)
      .onComplete((inquiryId, status) => resolve({ inquiryId, status }))
      .onCanceled(() => resolve('canceled'))
      .onError(reject)
      .build()
      .start()
  )
}
