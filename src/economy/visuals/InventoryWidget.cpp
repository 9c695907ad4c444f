#include "InventoryWidget.h"

#include "economy/items/InventoryIdConverter.h"
#include "foundation/records/members.h"

void InventoryWidget::Members(MemberList& m) {
    m("item", item_);
    m("label", label_);
    m("collectPosition", collectPosition_);
    m("ignoreUpdates", ignoreUpdates_);
}

void InventoryWidget::SetAmount(int amount) {
    if (!ignoreUpdates_) label_->Set(std::to_string(amount));
}

bool InventoryWidget::SupportsId(std::string_view itemId) const {
    return InventoryIdConverter::GameItemToInventory(itemId) == item_;
}

void InventoryWidgetHandler::InitializeComponent(InventoryWidget& widget) {
    const auto update = [this, &widget] { widget.SetAmount(inventory_.GetAmount(widget.Item())); };
    connections_[&widget] =
        inventory_.InventoryChanged.Connect([&widget, update](const ItemChangeInfo& info) {
            if (info.item == widget.Item() && widget.followsInventory) update();
        });
    update();
}
