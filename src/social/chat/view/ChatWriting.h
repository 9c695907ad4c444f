// The way to say something: a button that becomes a line to type in. Return sends it, the back key
// closes it. Who only looks elsewhere goes on later.
#pragma once
#include "ChatServices.h"
#include "engine/canvas/input_field.h"

namespace teams {
class ChatWriting : public Component, public IInjectChat {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(const ChatServices& services) override;
    void OnDisabled() override { ShowField(false); }

private:
    void ShowField(bool shown) const;
    void OnClosed(TextEntry::State how, const std::string& typed) const;

    Ref<Node> buttons_, writing_;  // one of them is shown
    Ref<InputField> field_;
    IChat* chat_ = nullptr;
    Connection closed_;
};
}  // namespace teams
