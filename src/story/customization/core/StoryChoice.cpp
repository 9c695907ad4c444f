/*
 * Makes an episode's choices available as customizables without copying them. The registry
 * receives pointers straight into the vectors of the database, so these must not be resized or
 * moved while anything still uses the pointers.
 */
#include "StoryChoice.h"

#include "ICustomizablesRegistry.h"
#include "foundation/records/marks.h"

// A pointer without ownership, because the episode owns the choices.
template <class T> static std::shared_ptr<const T> NonOwningPointer(const T& kept) {
    // Shares ownership with an empty pointer: the result isn't null, but it counts no references
    // and never deletes the object.
    return {std::shared_ptr<const T>(), &kept};
}

void StoryChoiceVariation::Members(MemberList& m) {
    m("id", id);
    m("name", name, Mark::SourceText);
    m("label", label);
}

void StoryChoice::Members(MemberList& m) {
    m("id", id);
    m("name", name);
    m("variations", variations);
}

// The vector is new in each call, but its pointers lead to the same elements, so comparing
// pointers from two calls still works.
std::vector<SharedVariation> StoryChoice::Variations() const {
    std::vector<SharedVariation> all;
    for (const StoryChoiceVariation& variation : variations)
        all.push_back(NonOwningPointer(variation));
    return all;
}

void StoryChoiceDatabase::RegisterCustomizables(ICustomizablesRegistry& registry) const {
    for (const StoryChoice& choice : choices)
        registry.RegisterCustomizable(NonOwningPointer(choice));
}

void StoryChoiceDatabase::DeRegisterCustomizables(ICustomizablesRegistry& registry) const {
    for (const StoryChoice& choice : choices) registry.RemoveCustomizable(choice);
}
