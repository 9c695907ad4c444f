// A page for whoever draws things to wear: somebody stands there and puts on one after the other.
// In the story she goes on wearing what she wore.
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
    // What is tried on in turn: all looks of these categories, and then what she wore before.
    struct Rack {
        std::string name;
        std::vector<std::string> categories;
        std::size_t next = 0;
        void Members(MemberList& m);
    };

    const std::string& Person() const { return people_[person_ % people_.size()]; }
    Routine Arrive();
    void Leave();
    void PutOn(const Rack& rack);

    std::vector<std::string> people_;
    std::vector<Rack> racks_;
    Vector3 place_;
    std::size_t person_ = 0;
    // Of the story: where she stood, and what was chosen for her.
    std::optional<CharacterPlace> before_;
    std::map<std::string, OptionalId> own_;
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
