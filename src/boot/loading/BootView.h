// The first screen that the player sees: a progress bar, and for new players a button that starts
// the game.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class ClipPlayer;
class CutsceneWidget;
class Text;
class WidgetProgressBar;
struct ILoadingPerformanceAnalytics;
struct ILoadingProgressTrackerRegistry;

class BootView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override;  // shows the button if nobody has called Initialize
    void OnUpdate() override { ShowProgress(); }

    void Initialize(const ILoadingProgressTrackerRegistry& progress,
                    ILoadingPerformanceAnalytics& analytics, bool showSettingsButton);
    void SetProgress(float progress);  // the bar never goes back
    enum class PlayButton { No, Yes };
    // The scene is shown next to the button. If it's empty, the view shows its default scene.
    void LoadingFinished(PlayButton playButton, const std::string& viewCutscene = {});

    Event<> StartClicked;

private:
    void ShowProgress();
    void ShowPlayButton(const std::string& viewCutscene = {});
    void StartCutsceneWidget(const std::string& viewCutscene) const;

    Ref<WidgetProgressBar> loadingProgressBar_;
    Ref<Node> loadingPivot_, playPivot_, settingsButton_;
    Ref<Text> loadingBarText_;
    Ref<CutsceneWidget> cutsceneWidget_;  // may be missing
    std::string defaultCutscene_;
    Ref<ClipPlayer> animator_;  // plays a clip when the button appears
    std::string playstateAnimation_ = "PlayStateTransition";

    const ILoadingProgressTrackerRegistry* progress_ = nullptr;
    ILoadingPerformanceAnalytics* analytics_ = nullptr;
    float displayedProgress_ = -1;
};
