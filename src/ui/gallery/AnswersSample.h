// A small shop counter, made of widgets that react to touches.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

class ArrowSelectionWidget;
class FloatAwayText;
class GrayableButton;
class ProgressBarWidget;
class RadialProgressBar;

class AnswersSample : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnDestroyed() override { filling_.Terminate(); }

private:
    void Choose(int amount);
    void Order();

    Ref<ArrowSelectionWidget> arrows_;
    Ref<GrayableButton> button_;
    Ref<ProgressBarWidget> bar_;
    Ref<RadialProgressBar> ring_;
    Ref<FloatAwayText> message_;
    int amount_ = 0, ordered_ = 0;
    std::vector<Connection> pressed_;
    Fiber filling_;
};
