/*
 * Fills the template's groups with a button for each variation and raises VariationChanged when
 * one is clicked. Initialize removes the old buttons, sorts the new ones into the groups by name
 * and only then decides which groups, headers and columns are needed, because that depends on all
 * buttons. Each button remembers its group by address, so groups_ mustn't be changed while there
 * are buttons. FocusVariation and TriggerAnimation work on the buttons made last.
 */
#include "CustomizableVariationGroup.h"

#include "ChoiceListWidgets.h"
#include "engine/canvas/scroll_view.h"
#include "engine/node/layout_groups.h"
#include "story/customization/core/ICustomizable.h"
#include "ui/views/canvas/ViewAnimator.h"
#include "ui/views/widgets/layout/ScrollRectFocusHelper.h"

#include <algorithm>

void CustomizableVariationGroup::VariationGroup::Members(MemberList& m) {
    m("name", name);
    m("root", root);
    m("grid", gridLayoutGroup);
    m("header", header);
}

void CustomizableVariationGroup::Members(MemberList& m) {
    m("groups", groups_);
    // The lower limits matter in GetNumColumns: std::clamp needs an upper bound of at least 1
    // there, and the other value is a divisor.
    m("maxColumnCount", maxColumnCount_, AtLeast(1));
    m("maxItemsPerColumn", maxItemsPerColumn_, AtLeast(1));
    m("isRow", isRow_);
    m("eventTrigger", eventTrigger_);
    m("animator", animator_);
    m("scrollRect", scrollRect_);
}

void CustomizableVariationGroup::Initialize(const SharedCustomizable& customizable,
                                            const SortedVariationCollection& variations,
                                            ICustomizableVariationButtonFactory& factory) {
    Clear();
    for (const SortedVariationCollection::Group& sorted : variations.SortedGroups) {
        // Variations whose group name isn't in the template get no button.
        const auto group = std::ranges::find(groups_, sorted.name, &VariationGroup::name);
        if (group != groups_.end()) AddButtons(*group, customizable, sorted.variations, factory);
    }
    ShowGroups();
    // Each new list starts at the same position, wherever the last one was scrolled to.
    // FocusVariation has to come after this.
    scrollRect_->SetScrollPosition({0, 1});
}

void CustomizableVariationGroup::Clear() {
    for (const Button& one : buttons_)
        if (one.root) one.root->Destroy();
    buttons_.clear();
}

void CustomizableVariationGroup::AddButtons(const VariationGroup& group,
                                            const SharedCustomizable& customizable,
                                            const std::vector<SharedVariation>& variations,
                                            ICustomizableVariationButtonFactory& factory) {
    int number = 0;
    for (const SharedVariation& variation : variations) {
        std::unique_ptr<Node> made = factory.TryCreateButton(customizable, variation);
        // The factory may refuse a variation. The number isn't raised then, so if the second of
        // three is refused, the nodes are named 0 and 1.
        if (!made) continue;
        made->name = std::to_string(number++);
        Node& grid = group.gridLayoutGroup->Owner();
        made->SetLayerRecursively(grid.layer);
        Node& root = grid.Add(std::move(made));
        // The node from the factory must have an ICustomizableVariationButton, as its click event
        // is connected right away.
        auto* const button = root.Find<ICustomizableVariationButton>();
        buttons_.push_back({variation, root, button, &group,
                            button->ButtonClicked.Connect([this, customizable, variation] {
                                VariationChanged.Raise(customizable, variation);
                            })});
    }
}

void CustomizableVariationGroup::ShowGroups() const {
    const auto isUsed = [this](const VariationGroup& group) {
        return std::ranges::any_of(buttons_,
                                   [&](const Button& one) { return one.group == &group; });
    };
    // A header only helps to tell groups apart, so with one used group none is shown.
    const bool areSeveral = std::ranges::count_if(groups_, isUsed) > 1;
    for (const VariationGroup& group : groups_) {
        group.root->SetActive(isUsed(group));
        group.header->SetActive(areSeveral);
        group.gridLayoutGroup->SetColumns(GetNumColumns(group));
        if (auto* const adjuster = group.gridLayoutGroup->Owner().Find<GridCellSizeAdjuster>())
            adjuster->AdjustCellSize();
    }
}

// Unless the buttons are in one row, all groups have the same number of columns, so that these line
// up. There are as many as all buttons together need, but at most maxColumnCount_.
int CustomizableVariationGroup::GetNumColumns(const VariationGroup& group) const {
    // A row has a column for each of the group's own buttons. An empty group still gets 1.
    if (isRow_) return std::max(1, int(std::ranges::count(buttons_, &group, &Button::group)));
    // Divides and rounds up. With 7 buttons and 3 items per column, (7 + 2) / 3 gives 3 columns;
    // if maxColumnCount_ is 2, it's 2 and the columns get longer. Without buttons the result is 0,
    // which is raised to 1.
    const int needed = (int(buttons_.size()) + maxItemsPerColumn_ - 1) / maxItemsPerColumn_;
    return std::clamp(needed, 1, maxColumnCount_);
}

void CustomizableVariationGroup::FocusVariation(const std::string& variationId) const {
    // Scrolls to the first button with this ID and stops. If there is none, the list stays where
    // it is.
    for (const Button& one : buttons_)
        if (one.root && one.variation->Id() == variationId)
            return ScrollRectFocusHelper::FocusOnItem(*scrollRect_, *one.root);
}

void CustomizableVariationGroup::TriggerAnimation() const {
    // The trigger is optional; without it the buttons appear with no animation.
    if (eventTrigger_) eventTrigger_->StartAnimation(animator_);
}
