#include "GoogleUserConsentForm.h"

#include "foundation/time/clock.h"

namespace {
// Shared, because a callback may be called after the routine that waits for it was terminated.
struct FormStep {
    bool done = false;
    std::optional<FormError> error;
    std::unique_ptr<IConsentForm> form;
};

FormCallback CallbackFor(const std::shared_ptr<FormStep>& step) {
    return [step](const std::optional<FormError>& error) {
        step->error = error;
        step->done = true;
    };
}

// Gives up after 30 seconds, because the player is waiting for the service.
Routine WaitForAnswer(std::shared_ptr<FormStep> step) {
    const double latest = frameClock.unscaledTime + 30;
    while (!step->done && frameClock.unscaledTime < latest) co_yield NextStep;
    if (!step->done) step->error = FormError{0, "There was no answer in time"};
}
}  // namespace

bool GoogleUserConsentForm::IsFormRequired() const {
    using enum IConsentInformation::Status;
    const IConsentInformation::Status status = information_.ConsentStatus();
    return status == Required || status == Unknown;
}

Routine GoogleUserConsentForm::Show(EnumeratorResult<std::optional<FormError>> result) {
    const auto update = std::make_shared<FormStep>(), load = std::make_shared<FormStep>(),
               show = std::make_shared<FormStep>();
    information_.Update(false, CallbackFor(update));
    co_yield WaitForAnswer(update);
    if ((result.value = update->error)) co_return;

    information_.Load([load](std::unique_ptr<IConsentForm> form, const auto& error) {
        load->form = std::move(form);
        CallbackFor(load)(error);
    });
    co_yield WaitForAnswer(load);
    if ((result.value = load->error)) co_return;

    load->form->Show(CallbackFor(show));
    while (!show->done) co_yield NextStep;
    result.value = show->error;
}
