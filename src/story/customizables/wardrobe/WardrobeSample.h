// A page for artists who draw things to wear: a person tries them on one after another. What they
// wear in the story doesn't change.
//
//   WardrobeSample: { people: ["Wrenna", "Hobbe"], racks: [{ name: "Hats", categories: ["Hat"] }] }
//
// Buttons call "NextPerson" and "NextHats".
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/optional_id.h"
#include "story/characters/loading/ICharacterPlacementController.h"

#include <map>

struct ICustomizablesRegistry;
struct ICustomizationModel;

struct WardrobeServices {
    ICharacterPlacementController& placement;
    ICustomizablesRegistry& customizables;
    ICustomizationModel& model;
};

class WardrobeSample : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Open(const WardrobeServices& services);
    void Close();

private:
    // Looks to try on in turn: first what the person wears in the story, then the looks of these
    // categories.
    struct Rack {
        std::string name;
        std::vector<std::string> categories;
        std::size_t next = 0;
        void Members(MemberList& m);
    };

    const std::string& Person() const { return people_[person_ % people_.size()]; }
    Routine PlacePerson();
    void Leave();
    void PutOn(const Rack& rack);

    std::vector<std::string> people_;
    std::vector<Rack> racks_;
    Vector3 place_;
    std::size_t person_ = 0;
    // From the story: where the person was, and what was chosen for them.
    std::optional<CharacterPlacement> originalPlacement_;
    std::map<std::string, OptionalId> originalChoices_;
    std::optional<WardrobeServices> services_;
    Fiber fiber_;
};

class WardrobeSampleHandler : ComponentLifecycleHandler<WardrobeSample> {
public:
    WardrobeSampleHandler(ICharacterPlacementController& placement,
                          ICustomizablesRegistry& customizables, ICustomizationModel& model)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          services_{placement, customizables, model} {}

private:
    void InitializeComponent(WardrobeSample& sample) override { sample.Open(services_); }
    void TeardownComponent(WardrobeSample& sample) override { sample.Close(); }

    const WardrobeServices services_;
};
