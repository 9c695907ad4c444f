// Patchwork: cloths lie in layers on the cutting table, and three equal ones are sewn together.
#pragma once
#include "PlayedTiles.h"
#include "engine/node/node.h"
#include "minigames/frame/IMinigameAttempt.h"
#include "minigames/frame/MinigameLevels.h"

namespace tiles {
// One try at a level: its rules, and the scene that shows them.
class TileMatchAttempt final : public IMinigameAttempt {
public:
    TileMatchAttempt(std::shared_ptr<PlayedTiles> played, const MinigameServices& services)
        : played_(std::move(played)), services_(services) {}
    ~TileMatchAttempt() override;

    Routine Init(MinigameAssets* assetModel);  // has failed if there is no scene afterwards
    bool HasScene() const { return bool(scene_); }

    AttemptState GetState() const override;
    void ForceResult(AttemptState state) override;
    std::vector<std::string> TutorialSteps() const override;

    PlayedTiles& Played() const { return *played_; }
    Vector2 ToTable(Vector2 screen) const;  // from pixels
    Vector2 ToScreen(Vector2 place) const;  // in pixels

private:
    const std::shared_ptr<PlayedTiles> played_;
    const MinigameServices& services_;
    Ref<Node> scene_;
};

class TileMatchMiniGame final : public MinigameWithLevels<TileMatchLevel> {
public:
    static constexpr const char* archive = "TileMatch";

    TileMatchMiniGame(const MinigameServices& services, const SoundManager& sounds);

    const std::shared_ptr<PlayedTiles>& Latest() const { return latest_; }  // or null

private:
    Routine CreateAttemptAt(const TileMatchLevel* level, Attempt attempt) override;

    const SoundManager sounds_;
    std::shared_ptr<PlayedTiles> latest_;
};

struct TileMatchSystem {
    TileMatchSystem(IMinigamesRegistry& registry, const MinigameServices& services,
                    const SoundManager& sounds);
    TileMatchMiniGame minigame;
};
}  // namespace tiles
