// The screen around the board: goals, moves, the pause button, and what its kind of level adds.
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

// A place for what developers want to know of a level. Nothing so far.
class LevelAssetInfoView : public Component {
public:
    void Members(MemberList& m) override;
    void SetInfo(const ILumoraLevel& lumoraLevel);

private:
    Ref<Text> levelAssetLabel_;
};

// The board lies in a view below, so its touches are taken here.
class GameView : public ViewWithElements, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnCreated() override {}  // its parts are known when the level's own are among them

    void ShowFor(const LevelPlayingContext& context);
    void Initialize(const ILevelPlayStateReader& playStateReader);
    bool IsPauseButtonVisible() const { return pauseButton_ && pauseButton_->Active(); }
    void SetPauseButtonVisible(bool visible);
    void SetLevelAssetInfo(const ILumoraLevel& lumoraLevel);
    void StartBoardFadeIn();
    void StartBoardFadeOut();

    int Wants() const override { return int(PointerAction::Down); }
    void OnPointer(const PointerEvent& event) override;

    Event<> PauseButtonClicked;
    Event<> BoardPressed;  // nothing of this view lies there

private:
    Ref<Node> boardTouches_, pauseButton_, overlay_;
    Ref<GameboardOverlayFader> overlayFader_;
    Ref<LevelAssetInfoView> levelAssetInfoView_;
    bool supportsOverlayFader_ = true;
};
