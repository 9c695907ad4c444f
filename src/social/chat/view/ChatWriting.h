// The button for writing a message, which turns into an input field. Return sends the message, and
// the back key closes the field. If the field just loses the focus, the text is kept for later.
#pragma once
#include "ChatServices.h"
#include "engine/canvas/input_field.h"

namespace teams {
class ChatWriting : public Component, public IInjectChat {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(const ChatServices& services) override;
    void OnDisabled() override { SetFieldVisible(false); }

private:
    void SetFieldVisible(bool shown) const;
    void OnClosed(TextEntry::State how, const std::string& typed) const;

    Ref<Node> buttonsPivot_, fieldPivot_;  // one of them is shown
    Ref<InputField> field_;
    IChat* chat_ = nullptr;
    Connection closed_;
};
}  // namespace teams
