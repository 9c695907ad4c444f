// Shows a form in three steps: updates the information, loads the form, waits for the answer.
#pragma once
#include "IConsentInformation.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IUserConsentForm {
    virtual ~IUserConsentForm() = default;
    virtual bool IsFormRequired() const = 0;
    // The result is the error, or nullopt if there was none.
    virtual Routine Show(EnumeratorResult<std::optional<FormError>> result) = 0;
};

class GoogleUserConsentForm : public IUserConsentForm {
public:
    explicit GoogleUserConsentForm(IConsentInformation& information) : information_(information) {}
    bool IsFormRequired() const override;
    Routine Show(EnumeratorResult<std::optional<FormError>> result) override;

private:
    IConsentInformation& information_;
};
