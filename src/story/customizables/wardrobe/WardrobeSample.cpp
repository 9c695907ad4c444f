/*
 * Lets people try on looks in the scene and puts things back afterwards. Open switches the model
 * to a temporary state and starts PlacePerson, which notes where the person was and what they
 * wore, moves them and dresses them from each rack. The buttons move on to the next person or
 * look, and Close undoes the placement and drops the state. Everything after Open relies on
 * services_, which is set only between Open and Close.
 */
#include "WardrobeSample.h"

#include "engine/node/node.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "story/customization/core/ICustomizable.h"
#include "story/customization/core/ICustomizablesRegistry.h"
#include "story/customization/core/ICustomizationModel.h"

void WardrobeSample::Rack::Members(MemberList& m) {
    m("name", name);
    m("categories", categories);
}

void WardrobeSample::Members(MemberList& m) {
    m("people", people_);
    m("racks", racks_);
    m("place", place_);
}

void WardrobeSample::Actions(ActionList& a) {
    a("NextPerson", [this] {
        // Has to come before the person changes, because Leave works on whoever Person() returns.
        Leave();
        ++person_;
        fiber_.Start(PlacePerson());
    });
    // The action refers to the rack inside racks_, so the list mustn't be resized once the actions
    // are made.
    for (Rack& rack : racks_)
        a("Next" + rack.name, [&] {
            ++rack.next;
            PutOn(rack);
        });
}

// All changes are made to a copy of the choices, which Close discards.
void WardrobeSample::Open(const WardrobeServices& services) {
    // Person() divides by the number of people. As services_ stays empty here, Close does nothing
    // either.
    if (people_.empty()) return;
    services_.emplace(services);
    services_->model.StartNonPersistedState();
    fiber_.Start(PlacePerson());
}

void WardrobeSample::Close() {
    if (!services_) return;
    Leave();
    services_->model.StopNonPersistedState(false);
    services_.reset();
}

Routine WardrobeSample::PlacePerson() {
    // Read before the move. If the person isn't placed anywhere, this stays empty and Leave
    // removes them.
    if (const Node* const there = services_->placement.GetPlacedCharacter(Person()))
        originalPlacement_ =
            CharacterPlacement{there->WorldPosition(), there->WorldRotation(), false};
    co_yield services_->placement.PlaceCharacter(Person(),
                                                 {place_, Quaternion::FromAngles({0, 180, 0})});
    // The choices are noted before PutOn overwrites them. Ids are the person followed by the
    // category, such as "WrennaHat".
    originalChoices_.clear();
    for (const Rack& rack : racks_)
        for (const std::string& category : rack.categories)
            if (const auto chosen = services_->model.TryGetVariation(Person() + category))
                originalChoices_[Person() + category] = *chosen;
    for (const Rack& rack : racks_) PutOn(rack);
}

void WardrobeSample::Leave() {
    // PlacePerson may still be waiting, and would go on with the wrong person or without services.
    fiber_.Terminate();
    // Works on a copy, so look 0 is put on while racks_ keeps its counters for the next person.
    for (Rack rack : racks_) {
        rack.next = 0;
        PutOn(rack);
    }
    if (originalPlacement_)
        FiberCtrl::Pool().Run(services_->placement.PlaceCharacter(Person(), *originalPlacement_));
    else
        services_->placement.RemoveCharacter(Person());
    originalPlacement_.reset();
}

// First sets every category back, then changes at most one of them. With one category that has a
// default and two other variations, looks has three entries, the first of them empty; next = 4
// gives 4 % 3 = 1, the first of those variations.
void WardrobeSample::PutOn(const Rack& rack) {
    struct Look {
        std::string customizable;
        OptionalId variation;
    };
    std::vector<Look> looks{{}};
    for (const std::string& category : rack.categories) {
        const std::string id = Person() + category;
        const SharedCustomizable customizable =
            services_->customizables.TryGetCustomizableFromId(id);
        if (!customizable) continue;
        const SharedVariation usual = customizable->DefaultVariation();
        const auto own = originalChoices_.find(id);
        // A noted choice wins even if it is empty; then comes the default, and without one an
        // empty id.
        services_->model.SetVariation(id, own != originalChoices_.end() ? own->second
                                          : usual                       ? OptionalId(usual->Id())
                                                                        : OptionalId());
        for (const SharedVariation& variation : customizable->Variations())
            if (!variation->Id().empty() && variation != usual)
                looks.push_back({id, variation->Id()});
    }
    const Look& look = looks[rack.next % looks.size()];
    if (look.variation) services_->model.SetVariation(look.customizable, look.variation);
}
