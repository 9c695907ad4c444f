// The tasks of an episode as a graph: a box for each, and lines to the tasks that depend on it.
#pragma once
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class Graphic;
class Text;

class TaskCheatViewItem : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClicked"

    void SetLabel(const std::string& text);
    void SetCompleted(bool isCompleted);
    void SetActive(bool isActive);

    Event<> Clicked;

private:
    Ref<Text> label_;
    Ref<Node> uncompleted_, completed_, active_;
};

class TaskCheatView : public GenericView {
public:
    static constexpr const char* path = "TaskCheating/TaskCheatView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "InvokeClosed"

    // Positions are counted in boxes: x from the middle to the right, y from the top down.
    TaskCheatViewItem& AddItem(Vector2 place);
    Graphic& AddLine(Vector2 from, Vector2 to);  // behind all boxes that are added later
    void SetRows(int rows);
    void ShowEmptyMessage() const;

    Event<> Closed;

private:
    Vector2 GraphPosition(Vector2 place) const;

    TemplatePath item_, line_;
    Vector2 itemSize_, gap_{20, 20};
    Ref<Node> parent_, empty_;
};
