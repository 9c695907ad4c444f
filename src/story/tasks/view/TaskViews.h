// The smaller views around tasks. They only show things and report what was pressed.
#pragma once
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class GameItemWidget;
class Text;
struct GameItemAmount;

class NotEnoughCurrencyView : public GenericView {
public:
    static constexpr const char* path = "Tasks/NotEnoughCurrencyView";

    void Members(MemberList& m) override;
    // Templates call "InvokeCloseClicked" and "InvokePlayClicked".
    void Actions(ActionList& a) override;
    void ShowMissing(const GameItemAmount& missing);

    Event<> CloseClicked, PlayClicked;

private:
    Ref<GameItemWidget> missingItem_;
    Ref<Text> missingAmount_;
};

// Lies over the game while a task's scene plays. It's also above the lines that people say there,
// because its button skips those as well.
class PlayCutsceneView : public GenericView, public IOverlayView {
public:
    static constexpr const char* path = "Tasks/PlayCutsceneView";

    void Members(MemberList& m) override;
    Text& DebugInfoLabel() const;

private:
    Ref<Text> debugInfoLabel_;
};
