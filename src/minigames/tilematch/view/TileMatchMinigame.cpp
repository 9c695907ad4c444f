/*
 * Connects the rules and the scene of a level to the frame that all minigames share. The minigame
 * loads the config, bundles it with the level in a PlayedTiles, and lets an attempt build the
 * scene around that. The attempt, the scene and Latest() share this bundle, so it lives until the
 * last of them lets go. The attempt also translates the state of the rules, and places between
 * screen and table.
 */
#include "TileMatchMinigame.h"

#include "GameplayScene.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "minigames/frame/IMinigamesRegistry.h"
#include "minigames/frame/MinigameServices.h"
#include "minigames/frame/view/IMinigamesCamera.h"

namespace tiles {
// ---------------------------------------------------------------- an attempt
TileMatchAttempt::~TileMatchAttempt() {
    // The bundle can outlive this attempt, so its rules and sounds are told to leave here rather
    // than in their destructors.
    played_->context.Leave();
    played_->audioService.Leave();
    if (scene_) scene_->Destroy();
}

Routine TileMatchAttempt::Init(MinigameAssets* assetModel) {
    EnumeratorResult<const GameplayScene*> original;
    co_yield assetModel->LoadMinigameAsset<GameplayScene>("GameplayContext", original);
    // Without the template no scene is added. HasScene() then stays false, which is how
    // CreateAttemptAt() notices the failure.
    if (!original.value) co_return;
    Node& scene = NodeTree::Current().AddScene("TileMatch");
    scene_ = scene;
    scene.Add(original.value->Owner().Copy()).Find<GameplayScene>()->Show(played_);
}

AttemptState TileMatchAttempt::GetState() const {
    switch (played_->context.gameManager.CurrentState) {
        case State::Running: return AttemptState::Playing;
        case State::Win: return AttemptState::Won;
        case State::Lose: return AttemptState::Lost;
    }
    return AttemptState::Lost;
}

void TileMatchAttempt::ForceResult(AttemptState state) {
    // Any state other than Won ends the level as lost, even Playing.
    played_->context.levelResult.EndGame({.IsWin = state == AttemptState::Won});
}

std::vector<std::string> TileMatchAttempt::TutorialSteps() const {
    return {std::string(NameOfChoice(played_->level.lesson))};
}

Vector2 TileMatchAttempt::ToTable(Vector2 screen) const {
    const Vector3 place = services_.camera.VellumCamera().ScreenToWorld({screen.x, screen.y, 0});
    // The camera works in the units of pictures, the rules in their own: 540 in pictures is 540 /
    // 108 = 5 on the table. ToScreen() does the reverse.
    return Vector2(place) / picturesPerUnit;
}

Vector2 TileMatchAttempt::ToScreen(Vector2 place) const {
    return Vector2(services_.camera.VellumCamera().WorldToScreen(ToPictures(place)));
}

// ---------------------------------------------------------------- the minigame
TileMatchMiniGame::TileMatchMiniGame(const MinigameServices& services, const SoundManager& sounds)
    : MinigameWithLevels("TileMatch", archive, services), sounds_(sounds) {
    hasOwnResultViews_ = true;
}

Routine TileMatchMiniGame::CreateAttemptAt(const TileMatchLevel* level, Attempt attempt) {
    EnumeratorResult<const TileMatchGameConfig*> config;
    co_yield archive_.LoadMinigameAsset<TileMatchGameConfig>("TileMatchGameConfig", config);
    if (!config.value) co_return;
    // Replaced before the scene is loaded, so Latest() already gives the new level while Init() is
    // still running. The level and the config are copied, and don't depend on the loaded assets.
    latest_ = std::make_shared<PlayedTiles>(*level, *config.value, sounds_);
    const auto made = std::make_shared<TileMatchAttempt>(latest_, services_);
    co_yield made->Init(&archive_);
    // If the config or the scene can't be loaded, the attempt's value isn't set, and the caller
    // has to expect that.
    if (made->HasScene()) attempt.value = made;
}

TileMatchSystem::TileMatchSystem(IMinigamesRegistry& registry, const MinigameServices& services,
                                 const SoundManager& sounds)
    : minigame(services, sounds) {
    registry.RegisterMinigame(minigame);
}
}  // namespace tiles
