#include "TeamForm.h"

#include "LevelSelector.h"
#include "mainflow/forms/GenericInputFieldsForm.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
namespace {
constexpr auto nameKey = "Name", descriptionKey = "Description";
}

void TeamForm::Members(MemberList& m) {
    m("form", form_, "With a field \"Description\", and \"Name\" while there is no team yet");
    m("type", type_);
    m("level", level_);
    m("info", info_);
}

void TeamForm::Actions(ActionList& a) {
    a("ChangeBanner", [this] { ChangeBannerPressed.Raise(); });
}

void TeamForm::Begin(TeamSettings settings, const LevelSelector& levels) {
    settings_ = std::move(settings);
    form_->SetFieldValues({{descriptionKey, settings_.Description}});
    connections_.clear();
    for (auto* const typed : {&form_->InputChanged, &form_->Submit, &form_->Cancelled})
        connections_.push_back(typed->Connect([this](const std::string&) { Changed.Raise(); }));
    for (Event<>* const arrow : {&type_->LeftArrowButtonPressed, &type_->RightArrowButtonPressed})
        connections_.push_back(arrow->Connect([this] { ToggleType(); }));
    const auto step = [&](Event<>& arrow, int (LevelSelector::*next)(int) const) {
        connections_.push_back(arrow.Connect([this, &levels, next] {
            settings_.RequiredLevel = (levels.*next)(settings_.RequiredLevel);
            Show();
        }));
    };
    step(level_->LeftArrowButtonPressed, &LevelSelector::GetPreviousStep);
    step(level_->RightArrowButtonPressed, &LevelSelector::GetNextStep);
    Show();
}

void TeamForm::ToggleType() {
    settings_.Type = settings_.IsTeamClosed() ? TeamTypes::OPEN : TeamTypes::CLOSED;
    Show();
}

void TeamForm::SetBanner(const std::string& bannerId) {
    settings_.Banner = bannerId;
    Show();
    Changed.Raise();
}

void TeamForm::Show() const {
    type_->SetLabel(settings_.IsTeamClosed() ? L::Get("Closed", "team") : L::Get("Open", "team"));
    level_->SetLabel(std::to_string(GetHumanNumber(settings_.RequiredLevel)));
    info_->ShowBanner(settings_.Banner);
}

// If the form has no field for the name, the team keeps its name. IsInputValid also removes
// characters that aren't allowed.
TeamSettings TeamForm::GetSettings() const {
    TeamSettings settings = settings_;
    const bool isValid = form_->IsInputValid();
    const auto typed = form_->GetValues();
    const auto take = [&](const char* key, std::string& value) {
        if (const auto found = typed.find(key); found != typed.end())
            value = isValid ? found->second : "";
    };
    take(nameKey, settings.Name);
    take(descriptionKey, settings.Description);
    return settings;
}
}  // namespace teams
