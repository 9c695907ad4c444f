// A scrolling list in the team window, for example of members or messages. It shows that it's
// loading, or why it's empty.
#pragma once
#include "engine/canvas/scroll_view.h"
#include "foundation/fibers/routine.h"

class Text;

namespace teams {
class TeamListWidget : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;

    Node& Rows() const { return list_->Content(); }
    void ShowLoadingGraphics() const;
    void HideLoadingGraphics(const std::string& whyEmpty = "") const;

    // Waits until no finger is down, so that no row moves under a finger.
    static Routine WaitForRelease();
    bool IsAtBottom() const;  // also if all rows fit into the list
    void JumpToBottom();
    void JumpTo(const Node& row) const { list_->Show(row); }

    Event<> Scrolled;  // by a finger, a wheel or the list itself

private:
    Ref<ScrollView> list_;
    Ref<Node> loading_;
    Ref<Text> empty_;
    float secondsToBottom_ = 0.3f, secondsLeft_ = 0;
    Connection scrolled_;
};
}  // namespace teams
