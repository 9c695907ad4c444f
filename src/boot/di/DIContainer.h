// The container as the start of the program holds it: modules register in it, then come the
// bindings, then one batch that builds everything.
#pragma once
#include "DIResolver.h"
#include "IDIInstanceLocator.h"

class DIContainer final : public Producers {
public:
    DIConfiguration& Configuration() { return configuration_; }
    DIResolver& Resolver() { return resolver_; }
    IDIInstanceLocator& InstanceLocator() { return locator_; }

private:
    // In the order in which constructions ended, and never with bound objects.
    class Locator final : public IDIInstanceLocator {
    public:
        explicit Locator(const DIResolver& resolver) : resolver_(resolver) {}
        std::size_t Count() const override { return resolver_.Products().size(); }

    private:
        void* Get(TypeId type) const override;
        const DIResolver& resolver_;
    };

    DIConfiguration configuration_;  // keeps what it binds until the modules have gone
    DIResolver resolver_{*this, configuration_};
    Locator locator_{resolver_};
};
