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

    // A button without text is hidden, and a single button is centred.
    void Setup(const std::string& header, const std::string& message,
               const std::string& firstButtonOption, const std::string& secondButtonOption);
    Event<BasicDialogResult> OnResultChanged;

private:
    void PressLastButton() const;

    Ref<Text> titleLabel_, messageLabel_, firstButtonLabel_, secondButtonLabel_;
    Ref<Node> firstButton_, secondButton_;
};
