// The view around the board: goals, moves, the pause button, and what the kind of level adds.
#pragma once
#include "GameboardOverlayFader.h"
#include "engine/canvas/pointer.h"
#include "foundation/events/event.h"
#include "ui/views/elements/ViewWithElements.h"

class Canvas;
class LevelPlayingContext;
class Text;
struct ILumoraLevel;
struct ILevelPlayStateReader;

// A place for information about the level, for developers. It shows nothing so far.
class LevelAssetInfoView : public Component {
public:
    void Members(MemberList& m) override;
    void SetInfo(const ILumoraLevel& lumoraLevel);

private:
    Ref<Text> levelAssetLabel_;
};

// The board is in a view below this one, so this one takes the touches for it.
class GameView : public ViewWithElements, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnCreated() override {}  // looks for its parts later, once the level's content is there

    void UpdateContextVisuals(const LevelPlayingContext& context);
    void Initialize(const ILevelPlayStateReader& playStateReader);
    bool IsPauseButtonVisible() const { return pauseButton_ && pauseButton_->Active(); }
    void SetPauseButtonVisible(bool visible);
    void SetLevelAssetInfo(const ILumoraLevel& lumoraLevel);
    void StartBoardFadeIn();
    void StartBoardFadeOut();

    int HandledActions() const override { return int(PointerAction::Down); }
    void OnPointer(const PointerEvent& event) override;

    Event<> PauseButtonClicked;
    Event<> BoardPressed;  // the player pressed where this view has nothing

private:
    Ref<Node> boardTouchArea_, pauseButton_, overlay_;
    Ref<GameboardOverlayFader> overlayFader_;
    Ref<LevelAssetInfoView> levelAssetInfoView_;
    bool supportsOverlayFader_ = true;
};
