#include "GoogleUserConsentForm.h"

namespace {
// A callback may come after the routine that waits for it has been ended.
struct FormStep {
    bool done = false;
    std::optional<FormError> error;
    std::unique_ptr<IConsentForm> form;
};

OnFormStep EndOf(const std::shared_ptr<FormStep>& step) {
    return [step](const std::optional<FormError>& error) {
        step->error = error;
        step->done = true;
    };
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
    information_.Update(false, EndOf(update));
    while (!update->done) co_yield NextStep;
    if ((result.value = update->error)) co_return;

    information_.Load([load](std::unique_ptr<IConsentForm> form, const auto& error) {
        load->form = std::move(form);
        EndOf(load)(error);
    });
    while (!load->done) co_yield NextStep;
    if ((result.value = load->error)) co_return;

    load->form->Show(EndOf(show));
    while (!show->done) co_yield NextStep;
    result.value = show->error;
}
