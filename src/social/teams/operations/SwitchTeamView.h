// Asks whether the player wants to leave one team for another. Shows the banners and names of both.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class Text;

namespace teams {
class TeamInfoWidget;
struct SwitchTeamInfo;

class SwitchTeamView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Show(const SwitchTeamInfo& teams) const;
    Event<> YesPressed, NoPressed;

private:
    Ref<TeamInfoWidget> current_, new_;
    Ref<Text> loss_;
};
}  // namespace teams
