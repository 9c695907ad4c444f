// The frame of a dialogue. Who embeds it gives it a title and says who closes it.
#pragma once
#include "engine/assets/properties.h"

class Text;

class DialogFrame : public Component, public IHasProperties {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Properties(PropertyList& p) override;
    void OnPropertiesSet() override { Show(); }

    const std::string& Title() const { return title_; }
    void SetTitle(std::string title);
    bool HasCloseButton() const { return hasCloseButton_; }
    void SetHasCloseButton(bool has);

private:
    void Show();

    Ref<Text> titleText_;
    Ref<Node> closeButton_;

    std::string title_;
    bool hasCloseButton_ = true, titleWordWrap_ = false;
    MethodReference closeReceiver_;
};
