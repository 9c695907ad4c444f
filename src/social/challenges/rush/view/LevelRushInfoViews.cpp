/*
 * Opens the info view and the intro, each of which stays until its CloseClicked is raised. A press
 * of an info button makes the handler push a flow, while the intro's controller shows its view
 * directly. Both do nothing if the assets aren't available.
 */
#include "LevelRushInfoViews.h"

#include "persistence/settings/IUserSettings.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "social/challenges/rush/LevelRushPopups.h"
#include "ui/views/stack/ShowUntil.h"

Routine LevelRushInfoFlow::Run() {
    if (!assets_.AreAssetsAvailable()) return {};
    LevelRushInfoView& view = assets_.GetAssetModel().CreateLevelRushInfoView();
    return ShowUntil(viewPresentation_, view, view.CloseClicked);
}

LevelRushInfoButtonLifecycleHandler::LevelRushInfoButtonLifecycleHandler(
    IFlowStack& flowStack, IViewPresentation& viewPresentation, LevelRushFeatureAssets& assets)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      flowStack_(flowStack),
      viewPresentation_(viewPresentation),
      assets_(assets) {}

void LevelRushInfoButtonLifecycleHandler::InitializeComponent(LevelRushInfoButton& button) {
    pressed_[&button] = button.Pressed.Connect([this] { OnPressed(); });
}

void LevelRushInfoButtonLifecycleHandler::OnPressed() {
    // Presses are ignored while an info flow is already in the stack, so quick taps don't open
    // several views.
    if (!flowStack_.IsFlowInStack<LevelRushInfoFlow>())
        flowStack_.Push(std::make_shared<LevelRushInfoFlow>(viewPresentation_, assets_));
}

// Marks the intro as seen before it opens, because the player may close the game while it's shown.
Routine LevelRushIntroViewController::Run() const {
    // This check has to come before the flag is set. Otherwise a run without assets would use up
    // the intro although nobody saw it.
    if (!assets_.AreAssetsAvailable()) return {};
    clientData_.Get()->HasSeenIntroView = true;
    userSettings_.SaveLocalSettings();
    LevelRushIntroView& view = assets_.GetAssetModel().CreateLevelRushIntroView();
    return ShowUntil(viewPresentation_, view, view.CloseClicked);
}
