// Puts on people what the player has chosen for them, and takes it off again. What they wear stays
// with the attachments, also while they are away.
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
    SharedCustomizable Make(std::string id, const AccessoryVisualizer& visualizer,
                            const Person& person) override;
    void Join(const SharedCustomizable& customizable,
              const AccessoryVisualizer& visualizer) override;
    void Added(AccessoryVisualizer& visualizer, const std::string& id,
               const Person& person) override;
    void Removed(AccessoryVisualizer& visualizer, const std::string& id) override;
    void Show(AccessoryVisualizer& visualizer, const OptionalId& before,
              const OptionalId& now) override;
    // Whoever placed him does.
    void ShowOnGuest(AccessoryVisualizer&, const OptionalId&) override {}

    void PutOnAll(const Node& character);

    const IAccessoryDatabase& database_;
    ICharacterAttachmentController& characterAttachmentController_;
    // By the visualizers' numbers, once she has her place: before, she isn't dressed.
    std::map<std::uint64_t, Fiber> attachmentFibers_;
    const Connection hasPlace_;
};
