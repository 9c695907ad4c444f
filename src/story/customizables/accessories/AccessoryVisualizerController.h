// Puts chosen accessories on people, and takes them off again. ICharacterAttachmentController keeps
// them while the person is away.
#pragma once
#include "Accessory.h"
#include "AccessoryVisualizer.h"
#include "foundation/fibers/fiber.h"
#include "story/customizables/people/ItemVisualizers.h"

struct ICharacterAttachmentController;

class AccessoryVisualizerController final : public ItemVisualizers<AccessoryVisualizer> {
public:
    AccessoryVisualizerController(const ItemVisualizerServices& services,
                                  const IAccessoryDatabase& database,
                                  ICharacterAttachmentController& characterAttachmentController);

private:
    SharedCustomizable CreateCustomizable(std::string id, const AccessoryVisualizer& visualizer,
                                          const Person& person) override;
    void JoinExistingCustomizable(const SharedCustomizable& customizable,
                                  const AccessoryVisualizer& visualizer) override;
    void Added(AccessoryVisualizer& visualizer, const std::string& id,
               const Person& person) override;
    void Removed(AccessoryVisualizer& visualizer, const std::string& id) override;
    void Show(AccessoryVisualizer& visualizer, const OptionalId& before,
              const OptionalId& now) override;
    // Does nothing, because WidgetPeople puts accessories on guests.
    void ShowOnGuest(AccessoryVisualizer&, const OptionalId&) override {}

    void ShowStoredAccessories(const Node& character);

    const IAccessoryDatabase& database_;
    ICharacterAttachmentController& characterAttachmentController_;
    // By the visualizer's number. Only for people who have been placed, because others aren't
    // dressed yet.
    std::map<std::uint64_t, Fiber> attachmentFibers_;
    const Connection instanceInitialized_;
};
