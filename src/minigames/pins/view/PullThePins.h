// Whoever pulls the pins in the right order warms somebody up.
#pragma once
#include "PlayedLevel.h"
#include "minigames/frame/ArchivedMinigame.h"

namespace pins {
// A member that names a level.
struct LevelName {
    std::string path;
    const PullThePinsLevel* level = nullptr;
};
inline std::string ToText(const LevelName& name) { return name.path; }
bool FromText(std::string_view path, LevelName& name, MemberList& list);

struct PullThePinsLevelDatabase {
    std::vector<LevelName> levels;  // the build lists them in the order of their names
    void Members(MemberList& m) { m("levels", levels); }
};

class PullThePins final : public ArchivedMinigame {
public:
    static constexpr const char *GameId = "PullThePin", *archive = "PullThePins";

    explicit PullThePins(const MinigameServices& services)
        : ArchivedMinigame(GameId, archive, services) {}
    int NumLevels() const override {
        return levelDatabase_ ? int(levelDatabase_->levels.size()) : 0;
    }

    // A level that isn't in the archive. It counts for nothing.
    std::shared_ptr<IFlow> CreateFlow(PullThePinsLevel level);
    const std::shared_ptr<PlayedLevel>& Latest() const { return latest_; }  // or none

private:
    Routine LoadLevels() override;
    bool AreLevelsLoaded() const override { return levelDatabase_; }
    void ForgetLevels() override { levelDatabase_ = nullptr; }
    Routine CreateAttempt(int levelIndex, Attempt attempt) override;
    Routine CreateAttempt(const PullThePinsLevel* level, Attempt attempt);

    const PullThePinsLevelDatabase* levelDatabase_ = nullptr;
    std::shared_ptr<PlayedLevel> latest_;
};

struct PullThePinsSystem {
    PullThePinsSystem(IMinigamesRegistry& registry, const MinigameServices& services);
    PullThePins minigame;
};
}  // namespace pins
