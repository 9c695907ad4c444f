// A question with one or two answers.
#pragma once
#include "ISharedViewControllersFactory.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class Text;

class BasicDialogView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // What has no text isn't there; a button that stands alone stands in the middle.
    void Setup(const std::string& header, const std::string& message,
               const std::string& firstButtonOption, const std::string& secondButtonOption);
    Event<BasicDialogResult> OnResultChanged;

private:
    void PressLastButton() const;

    Ref<Text> titleLabel_, messageLabel_, firstButtonLabel_, secondButtonLabel_;
    Ref<Node> firstButton_, secondButton_;
};
