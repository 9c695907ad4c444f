#include "CustomizableButtonPools.h"

#include "engine/node/node_tree.h"
#include "story/customization/view/CustomizableIcon.h"

#include <stdexcept>

CustomizableButtonPool::CustomizableButtonPool()
    : CustomizableButtonPoolBase("Customization/CustomizableButton", 16) {}

Routine CustomizableButtonPoolBase::LoadPool() {
    pool_.emplace(buttonTemplate_, batchSize_);
    co_return;
}

CustomizableButton& CustomizableButtonPoolBase::TakeButton() {
    if (!pool_) throw std::logic_error("The buttons \"" + buttonTemplate_ + "\" aren't loaded yet");
    auto& button =
        *pool_->Instantiate(NodeTree::Current().PersistentScene()).Find<CustomizableButton>();
    usedButtons_.push_back(&button);
    return button;
}

bool CustomizableButtonPoolBase::Destroy(CustomizableButton& button) {
    if (!std::erase(usedButtons_, &button)) return false;
    pool_->Destroy(&button.Owner());
    return true;
}
