#pragma once
#include "TileMatchMinigame.h"
#include "engine/node/template_path.h"
#include "foundation/fibers/fiber.h"
#include "minigames/frame/view/MinigameViews.h"

class CanvasGroup;

namespace tiles {
// Shows why a booster was refused, while it rises, and then disappears.
class ToastUIView final : public Component {
public:
    void Members(MemberList& m) override;
    void OnShow(const std::string& message);

private:
    Routine Rise();

    Ref<Text> txtMessage_;
    Fiber fiber_;
};

NAMED_ENUM(BoosterButton, Undo, Shuffle, Return, Magic,
           Slot)  // in the order of TileMatchGameView::UseBooster

// A button for a booster, with the number of times that it can still be used in this attempt.
class HelperButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnCreated() override { ShowUses(); }

private:
    void Press();
    void ShowUses();

    BoosterButton helper_ = BoosterButton::Undo;
    int uses_ = 2;
    Ref<Text> number_;
};

// The view in front of the table, with the level's number, a button to leave, and the boosters.
// Touches that no button receives are for the cloths.
class TileMatchGameView final : public MinigameGameView {
public:
    void Members(MemberList& m) override;
    void Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) override;
    void DisableInput() override;

    bool UseBooster(BoosterButton helper);  // false if it was refused

private:
    void OnTouch(const PointerEvent& event) const;
    void OnErrorBooster(const std::string& message) const;

    Ref<Node> touches_, boostersContainer_, toastPos_;
    TemplatePath toastUIView_;
    TileMatchAttempt* attempt_ = nullptr;  // outlives the view
    Connection touched_, errorBooster_;
};

// Explains what is new, until the first cloth is taken.
class TileMatchLesson final : public MinigameTutorialOverlay {
public:
    Routine RunFlow(IMinigameAttempt& attempt, IMinigameGameView& gameView) override;
};

// Offers all levels.
class TileMatchSelectLevelGameView final : public ILevelSelectView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const IMinigame& minigame, int progress,
                    EnumeratorResult<std::optional<int>> result) override;

private:
    TemplatePath levelButton_;
    Ref<Node> contentParent_, startButton_, allLevelsCompleteText_, message_;
    std::vector<int> unfinishedLevels_;  // from 1; not ready for everybody, so they're red
    std::optional<EnumeratorResult<std::optional<int>>> result_;
    int currentProgress_ = 0;
    std::vector<Connection> pressed_;
};

// Fades in and out, again and again.
class AutoFading final : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override { fiber_.Terminate(); }

private:
    Routine Fade();

    bool isFadedToZero_ = false;
    std::string easing_ = "Linear";
    float duration_ = 1;
    Fiber fiber_;
};

class Autorotate final : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

private:
    Vector3 rotateDirection_{0, 0, 1};  // axis; its length times speed_ is in degrees per second
    float speed_ = 20;
};
}  // namespace tiles
