// Keeps scrolling through a list and opening a parcel, gives texts a colour from the palette, and
// shows the name of the button that was pressed.
#pragma once
#include "foundation/fibers/fiber.h"
#include "ui/views/widgets/texts/SharedColors.h"

class AnimatedScrollRect;
class Figure;
class UILabel;

class HelpersSample : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnFirstRun() override;
    void OnDestroyed() override { fiber_.Terminate(); }

private:
    Routine Repeat();

    Ref<AnimatedScrollRect> steps_;
    Ref<Figure> parcel_;
    GraphicsAndEffectColors own_;
    Ref<UILabel> answer_;
    Fiber fiber_;
};
