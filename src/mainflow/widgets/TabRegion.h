// Keeps exactly one of the tabs below it selected. Tabs may be added and removed.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

struct ITab {
    virtual ~ITab() = default;
    virtual const std::string& Identifier() const = 0;
    virtual void SetSelected() = 0;
    virtual void SetDeselected() = 0;
    Event<ITab&> Selected;
};

// A tab that a touch selects. Its two nodes show whether it's selected.
class SelectableTab : public Component, public ITab {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    const std::string& Identifier() const override { return identifier_; }
    void SetSelected() override { Show(true); }
    void SetDeselected() override { Show(false); }

private:
    void Show(bool isSelected) const;

    std::string identifier_;
    Ref<Node> selected_, deselected_;
};

class TabRegion : public Component {
public:
    void OnUpdate() override;
    // Empty if there are no tabs.
    std::string SelectedTabIdentifier() const { return selected_ ? selected_->Identifier() : ""; }
    void AddTab(SelectableTab& tab);
    Event<> TabSelected;

private:
    void Rebuild();
    void SelectTab(SelectableTab& tab);

    std::vector<SelectableTab*> tabs_;  // as last found
    std::vector<Connection> connections_;
    Ref<SelectableTab> selected_;
};
