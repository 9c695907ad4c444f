// Files and archives that must be on this machine before a feature is shown. Each kind is a class
// derived from Prerequisite, with a resolver that fetches it:
//
//   prerequisites.RegisterResolver<UrlCacherPrerequisite>(resolver);
//   prerequisites.RegisterProvider(offers);  // returns what a feature needs at the moment
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>
#include <typeindex>
#include <vector>

// Two objects of the same class with the same identifier are the same prerequisite.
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

// Throws if a class has no resolver of its own. A resolver for its base class isn't enough.
struct IPrerequisites {
    virtual ~IPrerequisites() = default;
    virtual bool ArePrerequisitesResolved(const Prerequisites& prerequisites) const = 0;
    virtual float GetProgressForPrerequisites(const Prerequisites& prerequisites) const = 0;
    virtual Prerequisites GetUnresolvedPrerequisites(const Prerequisites& prerequisites) const = 0;

    // Fetches them one after another. Those that are already being fetched are left out, and not
    // waited for. Those that fail can be requested again.
    virtual Routine ResolvePrerequisites(Prerequisites prerequisites) = 0;
    virtual Routine ResolveAllProviders() = 0;

    // Call these while modules are created. The objects must live as long as the program.
    virtual void RegisterProvider(const IPrerequisitesProvider& provider) = 0;
    template <class Kind> void RegisterResolver(IPrerequisiteResolver& resolver) {
        RegisterResolver(resolver, typeid(Kind));
    }

private:
    virtual void RegisterResolver(IPrerequisiteResolver& resolver, std::type_index kind) = 0;
};
