// Console commands that play the challenge without its screens.
#pragma once

class BattleRoyalePersistedState;
class Commands;
struct IBattleRoyaleActivator;
struct IBattleRoyaleSprintAggregate;

class BattleRoyaleCommands {
public:
    BattleRoyaleCommands(Commands& commands, IBattleRoyaleActivator& activator,
                         BattleRoyalePersistedState& state, IBattleRoyaleSprintAggregate& sprints);

private:
    void TryActivate() const;
    void SetSuccess() const;
    bool IsActive() const;  // if not, the command fails

    Commands& commands_;
    IBattleRoyaleActivator& activator_;
    BattleRoyalePersistedState& state_;
    IBattleRoyaleSprintAggregate& sprints_;
};
