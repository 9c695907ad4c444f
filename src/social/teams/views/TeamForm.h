// The form for a team's settings: fields for name and description, arrows for type and level, and
// the banner, which is chosen in a view of its own.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "social/teams/Team.h"

class ArrowSelectionWidget;
class GenericInputFieldsForm;

namespace teams {
class LevelSelector;
class TeamInfoWidget;

class TeamForm : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Begin(TeamSettings settings, const LevelSelector& levels);
    TeamSettings GetSettings() const;
    void SetBanner(const std::string& bannerId);

    Event<> Changed, ChangeBannerPressed;

private:
    void Show() const;
    void ToggleType();

    Ref<GenericInputFieldsForm> form_;
    Ref<ArrowSelectionWidget> type_, level_;
    Ref<TeamInfoWidget> info_;
    TeamSettings settings_;
    std::vector<Connection> connections_;
};
}  // namespace teams
