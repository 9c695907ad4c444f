// Opens the team's window. It stands on any screen, carries the team's sign, and isn't there until
// there are teams.
#pragma once
#include "IOpenTeamViewFlow.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

struct IConfigurationRepository;
struct IMainProgressionModel;

namespace teams {
class TeamInfoWidget;
struct ITeamEvents;
struct ITeamUserAccount;
struct ITeamsAccessState;

struct OpenTeamsButtonServices {
    const ITeamsAccessState& access;
    IOpenTeamViewFlow& flow;
    ITeamUserAccount& account;
    ITeamEvents& events;
    IMainProgressionModel& progression;
};

struct IInjectOpenTeamsButton {
    virtual ~IInjectOpenTeamsButton() = default;
    virtual void Inject(const OpenTeamsButtonServices& services,
                        IConfigurationRepository& configuration) = 0;
};

class OpenTeamsButton : public Component, public IInjectOpenTeamsButton {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnEnabled() override;
    void Inject(const OpenTeamsButtonServices& services,
                IConfigurationRepository& configuration) override;

private:
    void Refresh() const;

    Ref<Node> pivot_;
    Ref<TeamInfoWidget> info_;
    const OpenTeamsButtonServices* s_ = nullptr;  // since it was created
    std::vector<Connection> heard_;
};
}  // namespace teams
