#include "WidgetPeople.h"

#include "story/customizables/accessories/Accessory.h"
#include "story/customizables/accessories/AccessoryVisualizer.h"
#include "story/customization/items/ICustomizationItemCollection.h"
#include "story/locations/IStageGuest.h"

namespace {
class WidgetGuest final : public Component, public IStageGuest {
public:
    const void* Stage() const override { return stage; }
    const void* stage = nullptr;
};
}  // namespace

WidgetPeople::WidgetPeople(const WidgetPeopleServices& services, int layer)
    : customizationModel(services.userSettings),
      characters(choices_, customizablesRegistry, &services.textureDatabaseIdProvider),
      placement(services.characterLoader, services.shaderMaterialPatcher),
      attachments(placement, services.attachmentLoader, services.shaderMaterialPatcher),
      animations(animators_, unusedPauseController_, services.analytics, "Widgets "),
      services_(services),
      instantiated_(placement.CharacterInstantiated.Connect(
          [this, layer](const std::string&, Node& character) {
              character.Add<WidgetGuest>().stage = this;
              character.SetLayerRecursively(layer);
          })),
      placed_(placement.CharacterPlaced.Connect([this](const std::string& id, Node& character) {
          if (auto* const animator = character.Find<ICharacterAnimator>())
              animators_.Register(id, *animator);
          PutOnAccessories(id, character);
      })),
      removed_(placement.CharacterRemoved.Connect([this](const std::string& id) {
          animators_.Remove(id);
          for (const std::string& thing : attachments.AttachmentsOf(id))
              attachments.RemoveAttachment(id, thing);
      })) {
    customizationModel.StartNonPersistedState(std::source_location::current());
    services_.visualizerControllers.Add(*this);
}

WidgetPeople::~WidgetPeople() {
    dressingFibers_.Terminate();
    placement.RemoveAllCharacters();
    services_.visualizerControllers.Remove(*this);
}

ICharacterVisualizerController* WidgetPeople::TryGetVisualizer(
    CharacterVisualizer& characterVisualizer) {
    return StageOf(characterVisualizer.Owner()) == this ? &visualizers_ : nullptr;
}

// Only accessories need this: colours, fabrics and make-up apply themselves when a person appears.
void WidgetPeople::PutOnAccessories(const std::string& characterId, const Node& character) {
    for (const auto* const spot : character.FindAllBelow<AccessoryVisualizer>(Search::All)) {
        const OptionalId worn =
            customizationModel.TryGetVariation(spot->CustomizableId()).value_or(std::nullopt);
        if (worn && services_.customizationItems.GetItem({Accessory::kind.domain, *worn}))
            dressingFibers_.Run(attachments.AddAttachment(characterId, *worn), StepOnce::Yes);
    }
}
