/*
 * Finds the tabs below a node, listens to them and switches the selection between them. A touched
 * tab only raises its event, and the region then changes the looks of both tabs and tells its own
 * listeners.
 */
#include "TabRegion.h"

#include "foundation/collections/contains.h"
#include "foundation/records/members.h"

// ---------------------------------------------------------------- one tab
void SelectableTab::Members(MemberList& m) {
    m("identifier", identifier_);
    m("selected", selected_);
    m("deselected", deselected_);
}

void SelectableTab::Actions(ActionList& a) {
    // Doesn't change the tab's look. That waits for the region to call SetSelected.
    a("Select", [this] { Selected.Raise(*this); });
}

void SelectableTab::Show(bool isSelected) const {
    selected_->SetActive(isSelected);
    deselected_->SetActive(!isSelected);
}

// ---------------------------------------------------------------- the region
void TabRegion::OnUpdate() {
    // The lists are compared by pointer and order, so moving a tab also causes a rebuild.
    if (Owner().FindAllBelow<SelectableTab>() != tabs_) Rebuild();
}

void TabRegion::AddTab(SelectableTab& tab) {
    tab.Owner().SetParent(Owner());
    // Done at once, so the new tab is connected before the next update.
    Rebuild();
}

void TabRegion::Rebuild() {
    // Dropped first, or a tab that stays would be connected twice.
    connections_.clear();
    tabs_ = Owner().FindAllBelow<SelectableTab>();
    for (SelectableTab* const tab : tabs_) {
        connections_.push_back(tab->Selected.Connect([this, tab](ITab&) {
            if (selected_.Get() != tab) SelectTab(*tab);
        }));
        if (tab != selected_.Get()) tab->SetDeselected();
    }
    // A selection that still exists is kept. Otherwise the first tab takes over, if there is one.
    if (!tabs_.empty() && !Contains(tabs_, selected_.Get())) SelectTab(*tabs_.front());
}

void TabRegion::SelectTab(SelectableTab& tab) {
    if (selected_) selected_->SetDeselected();
    // Set before the event is raised, so listeners that ask for SelectedTabIdentifier get the new
    // tab.
    selected_ = tab;
    tab.SetSelected();
    TabSelected.Raise();
}
