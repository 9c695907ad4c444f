// Shows the chosen option. When pressed, opens a list of all options.
#pragma once
#include "engine/node/template_path.h"
#include "pointer.h"

#include <vector>

class Text;

class DropDown : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { Show(); }
    void OnDisabled() override { Close(); }
    int HandledActions() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent& event) override;

    void Choose(int option);  // raises Changed only if the value changes
    void SetOptions(std::vector<std::string> options);
    Event<int> Changed;

private:
    void Open();
    void Close();
    void Show();

    std::vector<std::string> options_;
    int chosen_ = 0;
    Ref<Text> text_;
    Ref<Node> list_;    // active while the list is open
    TemplatePath row_;  // template for an option, which its first Text shows
    std::vector<Ref<Node>> rows_;
};
