// Shows one of several texts, and all of them for choosing when it is pressed.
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
    int Wants() const override { return int(PointerAction::Click); }
    void OnPointer(const PointerEvent& event) override;

    void Choose(int option);  // tells only of changes
    void SetOptions(std::vector<std::string> options);
    Event<int> Changed;

private:
    void Open();
    void Close();
    void Show();

    std::vector<std::string> options_;
    int chosen_ = 0;
    Ref<Text> text_;
    Ref<Node> list_;    // switched on while it is open
    TemplatePath row_;  // for each option; its first text shows it
    std::vector<Ref<Node>> rows_;
};
