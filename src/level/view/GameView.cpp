/*
 * Turns touches into events for the pause button and the board, and passes level data and fades on
 * to the parts of the view. UpdateContextVisuals and Initialize search the nodes below the view,
 * so the level's content must be mounted before them. Initialize also decides whether the later
 * fades do anything.
 */
#include "GameView.h"

#include "engine/canvas/text.h"
#include "level/context/ILevelPlayingContextVisuals.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/LevelPlayingContext.h"
#include "level/widgets/CheatBehaviour.h"

void LevelAssetInfoView::Members(MemberList& m) { m("levelAssetLabel", levelAssetLabel_); }

void LevelAssetInfoView::SetInfo(const ILumoraLevel&) {
    levelAssetLabel_->Owner().SetActive(false);
}

void GameView::Members(MemberList& m) {
    m("boardTouches", boardTouchArea_);
    m("pauseButton", pauseButton_);
    m("overlayFader", overlayFader_);
    m("overlay", overlay_);
    m("levelAssetInfoView", levelAssetInfoView_);
}

void GameView::Actions(ActionList& a) {
    a("OnPauseButtonClicked", [this] {
        if (IsPauseButtonVisible()) PauseButtonClicked.Raise();
    });
}

void GameView::UpdateContextVisuals(const LevelPlayingContext& context) {
    // Includes inactive nodes, so parts that are switched on later already fit the context.
    for (auto* const visuals : Owner().FindAllBelow<ILevelPlayingContextVisuals>(Search::All))
        visuals->UpdateVisuals(context);
}

void GameView::Initialize(const ILevelPlayStateReader& playStateReader) {
    // Must be set before the first fade, because the flag starts as true. Outside the main flow,
    // the overlay is switched off and both fades do nothing.
    supportsOverlayFader_ = FlowContextMatching::IsMainFlow(playStateReader.Context());
    if (auto* const cheats = Owner().FindBelow<CheatBehaviour>(Search::All))
        cheats->Owner().SetIndex(-1);  // in front of all others
    if (supportsOverlayFader_)
        overlayFader_->Initialize();
    else
        overlay_->SetActive(false);
}

void GameView::SetPauseButtonVisible(bool visible) {
    if (pauseButton_) pauseButton_->SetActive(visible);
}

void GameView::SetLevelAssetInfo(const ILumoraLevel& lumoraLevel) {
    if (levelAssetInfoView_) levelAssetInfoView_->SetInfo(lumoraLevel);
}

void GameView::StartBoardFadeIn() {
    if (supportsOverlayFader_) overlayFader_->StartFadeIn();
}

void GameView::StartBoardFadeOut() {
    if (supportsOverlayFader_) overlayFader_->StartFadeOut();
}

void GameView::OnPointer(const PointerEvent& event) {
    // Only counts presses on the touch area itself. A press on another node, such as the pause
    // button, doesn't reach the board this way.
    if (event.pressed == boardTouchArea_.Get()) BoardPressed.Raise();
}
