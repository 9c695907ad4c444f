// The frame of a dialogue. A template that embeds it sets the title, and the action that closes it.
#pragma once
#include "UIButton.h"

class UILabel;

class DialogFrame : public Component, public IHasProperties {
public:
    void Members(MemberList& m) override;
    void Properties(PropertyList& p) override;
    void OnPropertiesSet() override;

    std::string Title() const;
    void SetTitle(std::string title);
    bool HasCloseButton() const;
    void SetHasCloseButton(bool has);
    bool TitleWordWrap() const;
    void SetTitleWordWrap(bool wraps);
    MethodReference CloseReceiver() const;
    void SetCloseReceiver(const MethodReference& receiver);

private:
    Ref<UILabel> title_;
    Ref<UIButton> closeButton_;
    struct {
        std::string title;
        bool hasCloseButton = true, titleWordWrap = false;
        MethodReference closeReceiver;
    } given_;  // set by the template that embeds it
};
