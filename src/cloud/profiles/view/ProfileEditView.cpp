#include "ProfileEditView.h"

#include "engine/canvas/text.h"
#include "engine/text/normalized_names.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

#include <algorithm>

static constexpr auto nameKey = "Name";

void ProfileEditView::Members(MemberList& m) {
    m("title", titleLabel_);
    m("input", input_);
    m("name", name_, "The field \"Name\" of the input");
    m("confirmButton", confirmButton_);
    m("avatarsGrid", avatarsGrid_);
    m("missingAvatars", missingAvatarsPivot_);
}

void ProfileEditView::Actions(ActionList& a) {
    a("ClosePressRegistered", [this] { ClosePressed.Raise(); });
}

void ProfileEditView::OnFirstRun() {
    confirmed_ = confirmButton_->ButtonPressed.Connect([this] { ConfirmPressed.Raise(); });
}

void ProfileEditView::OnUpdate() {
    constexpr int shortestName = 3;
    const std::string kept = StripEmojis(input_->GetValues()[nameKey]);
    const bool canConfirm =
        ReadingLength(TrimBlanks(kept)) >= shortestName && HasLetterOrDigit(NormalizeName(kept)) &&
        std::ranges::any_of(widgets_, [](const auto& one) { return one->IsSelected(); });
    if (canConfirm == confirmButton_->IsButtonEnabled()) return;
    canConfirm ? confirmButton_->EnableButton() : confirmButton_->DisableButton();
}

void ProfileEditView::SetAsEditOrCreate(bool isEdit) const {
    confirmButton_->SetAllLabelsText(isEdit ? L::Get("Edit") : L::Get("Create"));
}

void ProfileEditView::SetTitleLabel(std::string title) const { titleLabel_->Set(std::move(title)); }

void ProfileEditView::SetProfileNameInput(const std::string& profileName) const {
    input_->SetFieldValues({{nameKey, profileName}});
}

void ProfileEditView::SuggestProfileName(const std::string& profileName) const {
    name_->Propose(profileName);
}

std::string ProfileEditView::GetTypedName() const {
    return input_->IsInputValid() ? input_->GetValues()[nameKey] : "";
}

void ProfileEditView::SetGridVisible(bool on) const {
    avatarsGrid_->SetActive(on);
    missingAvatarsPivot_->SetActive(!on);
}

AvatarSelectorWidget& ProfileEditView::AddWidget() {
    auto& widget =
        Assets::Create<AvatarSelectorWidget>("ProfileViews/AvatarSelectorWidget", *avatarsGrid_);
    widgets_.push_back(widget);
    return widget;
}
