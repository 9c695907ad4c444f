// Pools that create the buttons next to things. To give one kind of thing a different button,
// register a pool of your own and keep it alive:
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

// Copies of a template with a CustomizableButton on its top node. The pool lists its own buttons,
// because they're named after their things, not after the template.
class CustomizableButtonPoolBase : public ICustomizableButtonPool {
public:
    Routine LoadPool() override;
    bool Destroy(CustomizableButton& button) override;

protected:
    CustomizableButtonPoolBase(std::string buttonTemplate, int batchSize)
        : buttonTemplate_(std::move(buttonTemplate)), batchSize_(batchSize) {}
    CustomizableButton& TakeButton();  // throws if the pool isn't loaded yet

private:
    const std::string buttonTemplate_;
    const int batchSize_;
    std::optional<GameObjectPool> pool_;
    std::vector<const CustomizableButton*> usedButtons_;
};

// The default pool, for all things.
class CustomizableButtonPool final : public CustomizableButtonPoolBase {
public:
    CustomizableButtonPool();
    CustomizableButton* Create(ICustomizableVisualizer&) override { return &TakeButton(); }
};

// For the visualizers of one class.
template <class T> class SpecificCustomizableTasksButtonPool final
    : public CustomizableButtonPoolBase {
public:
    explicit SpecificCustomizableTasksButtonPool(std::string buttonTemplate)
        : CustomizableButtonPoolBase(std::move(buttonTemplate), 6) {}
    CustomizableButton* Create(ICustomizableVisualizer& visualizer) override {
        return dynamic_cast<T*>(&visualizer) ? &TakeButton() : nullptr;
    }
};
