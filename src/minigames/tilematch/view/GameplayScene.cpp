/*
 * Builds the table for a level and keeps it in step with the rules. Show() has to come first: it
 * fills the level's assets, makes the pool that reads them, and then copies a view for each cloth.
 * From then on, each frame fits the camera, advances the rules and lets the views follow. The tray
 * works by itself: it dips on a signal from the rules, and looks at the number of places to see
 * when it has to grow.
 */
#include "GameplayScene.h"

#include "PlayedTiles.h"
#include "TileView.h"
#include "engine/assets/asset_loader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/motion/clip_player.h"

namespace tiles {
// ---------------------------------------------------------------- the tray
void TileCollectorView::Members(MemberList& m) {
    m("tileCollector7", tileCollector7_);
    m("tileCollector8", tileCollector8_);
    m("animator", animator_);
    m("softness", softness_);
}

void TileCollectorView::Show(PlayedTiles& played) {
    played_ = &played;
    Owner().position = ToPictures(played.config.TrayPos);
    tileCollector8_->SetActive(false);
    collected_ = played.context.signalContainer.CollectTileSignal.Connect(
        [this](const TileList&) { softness_->Play("dip"); });
}

// Waits until the rules have a number of places other than 7, and then swaps the two pictures. The
// eighth place's node being active marks the swap as done, so "expand" is started just once.
void TileCollectorView::OnUpdate() {
    if (!played_ || played_->context.tileCollector.TotalSlots == 7 || tileCollector8_->ActiveSelf())
        return;
    tileCollector7_->SetActive(false);
    tileCollector8_->SetActive(true);
    if (animator_) animator_->Play("expand");
}

// ---------------------------------------------------------------- the table
void GameplayScene::Members(MemberList& m) {
    m("cameraPlacement", cameraPlacement_);
    m("gameContent", gameContent_);
    m("tray", tray_);
    m("tile", tile_);
    m("templateObjects", templateObjects_);
    m("sprites", sprites_);
    m("soundClips", soundClips_);
    m("music", music_);
}

void GameplayScene::InitDataAssets() {
    GameDataAsset& assets = played_->gameAssets;
    for (const auto& [name, path] : templateObjects_)
        assets.PushObject(name, Templates::Current().FindOriginal(path));
    for (const auto& [name, picture] : sprites_) assets.PushObject(name, picture);
    for (const auto& [name, sound] : soundClips_) assets.PushObject(name, sound.asset);
    // Stored under its path, because Show() starts the music by that name.
    if (music_) assets.PushObject(music_.path, music_.asset);
}

void GameplayScene::Show(std::shared_ptr<PlayedTiles> played) {
    played_ = std::move(played);
    // Comes before the pool and the views, since CreatePool() below already looks up "FxPop" in
    // these assets.
    InitDataAssets();
    pool_.emplace(played_->gameAssets, Owner());
    pool_->CreatePool("FxPop", 3);  // this many cloths disappear at a time
    if (music_) played_->audioService.PlayPlayList(music_.path, 0.5f);
    tray_->Show(*played_);
    for (TileController& tile : played_->context.gameManager.TotalTileControllerOnMap) {
        auto& view =
            TypeQuery::FindImplementationOfTypeOnPrefab<TileView>(*tile_.Copy(*gameContent_));
        view.Show(tile, played_->gameAssets, *pool_);
        views_.push_back(&view);
    }
    FitCamera();
}

// A wide window shows more on both sides, a tall one more above and below.
void GameplayScene::FitCamera() {
    const TileMatchGameConfig& config = played_->config;
    // The larger height wins, so that both the set height and the minimum width fit. With a size
    // of 8, a minimum width of 10 and an aspect of 0.5, it is max(16, 20) = 20 units, or 2160 in
    // pictures. The lower limit of 0.01 prevents a division by zero.
    const float height = std::max(2 * config.TileMatchCamOrthographicSize,
                                  config.MinCamWidth / std::max(Aspect(screenSize), 0.01f));
    cameraPlacement_->height = height * picturesPerUnit;
    Vector3& place = cameraPlacement_->Owner().position;
    place = Vector3(ToPictures(config.TileMatchCamPos), place.z);
}

void GameplayScene::OnUpdate() {
    if (!played_) return;
    FitCamera();
    // The rules move on before the views read them, so the views show this frame's state and not
    // the last one's.
    played_->context.OnUpdate();
    for (TileView* const view : views_) view->UpdateFromTile();
}
}  // namespace tiles
