// What has to be on this machine before a feature may show itself: files, archives. A kind is a
// class derived from Prerequisite, with a resolver that fetches it:
//
//   prerequisites.RegisterResolver<UrlCacherPrerequisite>(resolver);
//   prerequisites.RegisterProvider(offers);  // says what a feature needs, each time anew
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

// Two of one class with the same identifier are the same.
class Prerequisite {
public:
    explicit Prerequisite(std::string identifier) : identifier_(std::move(identifier)) {}
    virtual ~Prerequisite() = default;
    const std::string& GetIdentifier() const { return identifier_; }

private:
    const std::string identifier_;
};
using Prerequisites = std::vector<std::shared_ptr<const Prerequisite>>;

struct IPrerequisiteResolver {
    virtual ~IPrerequisiteResolver() = default;
    virtual bool IsResolved(const Prerequisite& prerequisite) const = 0;
    // The progress runs from 0 to 1.
    virtual Routine Resolve(std::shared_ptr<const Prerequisite> prerequisite,
                            std::function<void(float)> onProgress,
                            EnumeratorResult<bool> result) = 0;
};

struct IPrerequisitesProvider {
    virtual ~IPrerequisitesProvider() = default;
    virtual Prerequisites GetAllPrerequisites() const = 0;
};

// A class without a resolver is an error: those of its bases don't count.
struct IPrerequisites {
    virtual ~IPrerequisites() = default;
    virtual bool ArePrerequisitesResolved(const Prerequisites& prerequisites) const = 0;
    virtual float GetProgressForPrerequisites(const Prerequisites& prerequisites) const = 0;
    virtual Prerequisites GetUnresolvedPrerequisites(const Prerequisites& prerequisites) const = 0;

    // One after another. What somebody else is fetching already is left out, and not waited for;
    // what fails is left for the next time.
    virtual Routine ResolvePrerequisites(Prerequisites prerequisites) = 0;
    virtual Routine ResolveAllProviders() = 0;

    // While modules are built; both must live as long as the program.
    virtual void RegisterProvider(const IPrerequisitesProvider& provider) = 0;
    template <class Kind> void RegisterResolver(IPrerequisiteResolver& resolver) {
        RegisterResolver(resolver, typeid(Kind));
    }

private:
    virtual void RegisterResolver(IPrerequisiteResolver& resolver, std::type_index kind) = 0;
};
