// Where the buttons beside things come from. Whoever wants another look for one kind of thing
// registers a pool of its own, and keeps it:
//
//   SpecificCustomizableTasksButtonPool<AccessoryVisualizer> buttons{"AccessoryTasks/Button"};
//   registry.Register(buttons);  // ICustomizableButtonPoolRegistry
#pragma once
#include "CustomizableButton.h"
#include "story/customization/choosing/ICustomizableButtonPool.h"
#include "ui/views/widgets/GameObjectPool.h"

#include <optional>
#include <string>
#include <vector>

// Copies of one template with a CustomizableButton on its root. It knows its own by heart, since
// buttons are called like their things.
class CustomizableButtonPoolBase : public ICustomizableButtonPool {
public:
    Routine LoadPool() override;
    bool Destroy(CustomizableButton& button) override;

protected:
    CustomizableButtonPoolBase(std::string buttonTemplate, int batchSize)
        : buttonTemplate_(std::move(buttonTemplate)), batchSize_(batchSize) {}
    CustomizableButton& Take();  // throws before it's loaded

private:
    const std::string buttonTemplate_;
    const int batchSize_;
    std::optional<GameObjectPool> pool_;
    std::vector<const CustomizableButton*> taken_;
};

// The usual ones, for everything.
class CustomizableButtonPool final : public CustomizableButtonPoolBase {
public:
    CustomizableButtonPool();
    CustomizableButton* Create(ICustomizableVisualizer&) override { return &Take(); }
};

// For the visualizers of one class.
template <class T> class SpecificCustomizableTasksButtonPool final
    : public CustomizableButtonPoolBase {
public:
    explicit SpecificCustomizableTasksButtonPool(std::string buttonTemplate)
        : CustomizableButtonPoolBase(std::move(buttonTemplate), 6) {}
    CustomizableButton* Create(ICustomizableVisualizer& visualizer) override {
        return dynamic_cast<T*>(&visualizer) ? &Take() : nullptr;
    }
};
