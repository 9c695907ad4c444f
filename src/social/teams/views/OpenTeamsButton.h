// The button that opens the team window. It can be on any screen, shows the team's banner, and is
// hidden until teams are available.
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
    const OpenTeamsButtonServices* services_ = nullptr;  // null until Inject is called
    std::vector<Connection> connections_;
};
}  // namespace teams
