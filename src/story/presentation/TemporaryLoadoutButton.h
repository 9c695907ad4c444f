// Offers an outfit that is only worn for a while. The owner of the button decides which.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

class TextureWidget;

class TemporaryLoadoutButton final : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeButtonClicked"

    void SetButtonEnabled(bool buttonEnabled);
    void SetData(const std::string& iconId);
    void InvokeButtonClicked() { ButtonClicked.Raise(*this); }

    int Id = 0;
    std::string LoadoutID;
    Event<TemporaryLoadoutButton&> ButtonClicked;

private:
    Ref<Node> enabledRoot_, disabledRoot_;
    Ref<TextureWidget> textureWidget_;
};
