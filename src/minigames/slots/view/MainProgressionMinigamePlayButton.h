// Replaces the play button on the main screen if a minigame comes before the next level.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <map>

class Image;
struct ILastCompletedIndexModel;
struct IExternalLevelFlowStarter;
struct IMainFlowPlacementsInvoker;
struct IMainProgressionModel;
struct IMinigame;
struct IMinigameMainProgressionModel;
struct IMinigamePreloader;

struct IMainProgressionMinigamePlayButton {
    virtual ~IMainProgressionMinigamePlayButton() = default;
    Event<> Clicked, Shown;

    virtual bool IsActive() const = 0;
    virtual void Show(const IMinigame* minigame) = 0;  // null: shows the usual play button again
};

class MainProgressionMinigamePlayButton final : public ComponentLifecycleBroadcaster,
                                                public IMainProgressionMinigamePlayButton {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
    bool IsActive() const override { return isActive_; }
    void Show(const IMinigame* minigame) override;

private:
    void SetActive(bool active);

    Ref<Node> mainButton_, pivot_;
    Ref<Image> icon_;
    bool isActive_ = false;
};

class MainProgressionMinigamePlayButtonController final
    : ComponentLifecycleHandler<MainProgressionMinigamePlayButton> {
public:
    MainProgressionMinigamePlayButtonController(IMainProgressionModel& mainProgression,
                                                IMinigameMainProgressionModel& minigames,
                                                ILastCompletedIndexModel& lastCompleted,
                                                IExternalLevelFlowStarter& starter,
                                                IMinigamePreloader& preloader,
                                                IMainFlowPlacementsInvoker& placementsInvoker);

private:
    void InitializeComponent(MainProgressionMinigamePlayButton& button) override;
    void TeardownComponent(MainProgressionMinigamePlayButton& button) override {
        buttons_.erase(&button);
    }
    void UpdateAllButtons();
    void PlayButtonOnClicked();

    const IMainProgressionModel& mainProgression_;
    const IMinigameMainProgressionModel& minigames_;
    IExternalLevelFlowStarter& starter_;
    IMainFlowPlacementsInvoker& placementsInvoker_;
    std::map<MainProgressionMinigamePlayButton*, Connection> buttons_;
    std::vector<Connection> changes_;
};
