// The container for the start of the program: modules register in it, then bindings are added, and
// then one batch builds everything.
#pragma once
#include "DIResolver.h"
#include "IDIInstanceLocator.h"

class DIContainer final : public Producers {
public:
    DIConfiguration& Configuration() { return configuration_; }
    DIResolver& Resolver() { return resolver_; }
    IDIInstanceLocator& InstanceLocator() { return locator_; }

private:
    // Searches the modules in the order in which they were completed. Doesn't find bound objects.
    class Locator final : public IDIInstanceLocator {
    public:
        explicit Locator(const DIResolver& resolver) : resolver_(resolver) {}
        std::size_t Count() const override { return resolver_.Products().size(); }

    private:
        void* Get(TypeId type) const override;
        const DIResolver& resolver_;
    };

    DIConfiguration configuration_;  // outlives the modules, which may use its bound objects
    DIResolver resolver_{*this, configuration_};
    Locator locator_{resolver_};
};
