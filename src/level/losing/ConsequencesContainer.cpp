#include "ConsequencesContainer.h"

#include "engine/canvas/canvas.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

void ConsequencesContainer::Members(MemberList& m) {
    m("row", layoutGrid_);
    m("more", extraConsequenceIcon_);
    m("tooltip", tooltipWidget_);
    m("tooltipItemSize", tooltipItemSizeDelta_);
    m("mostInRow", maxMainConsequenceObjects_);
    m("most", maxTooltipConsequenceObjects_);
}

void ConsequencesContainer::Actions(ActionList& a) {
    a("InvokeTooltipClicked", [this] { InvokeTooltipClicked(); });
}

void ConsequencesContainer::AddConsequence(std::unique_ptr<Node> consequence) {
    const int count = ++consequenceCount_;
    extraConsequenceIcon_->SetActive(count > maxMainConsequenceObjects_);
    if (count <= maxMainConsequenceObjects_)
        layoutGrid_->Add(std::move(consequence), 0);
    else if (tooltipWidget_ && count <= maxTooltipConsequenceObjects_)
        AddToTooltip(std::move(consequence));
}

// Removes the icon's own canvas, which would draw it in front of the tooltip.
void ConsequencesContainer::AddToTooltip(std::unique_ptr<Node> consequence) {
    Node& content = tooltipWidget_->ContentRoot();
    Node& added = content.Add(std::move(consequence));
    added.SetLayerRecursively(content.layer);
    added.GetRectangle().SetSize(tooltipItemSizeDelta_);
    if (Canvas* const canvas = added.FindBelow<Canvas>(Search::All)) canvas->Destroy();
}

void ConsequencesContainer::InvokeTooltipClicked() {
    if (tooltipWidget_) tooltipWidget_->Show();
}
