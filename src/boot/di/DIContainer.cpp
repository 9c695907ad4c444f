/*
 * Asks the completed producers for a service one by one, skips nulls, and otherwise throws.
 */
#include "DIContainer.h"

#include "foundation/text/format.h"

void* DIContainer::Locator::Get(TypeId type) const {
    for (const Producer* one : resolver_.Products())
        if (void* const service = one->GetInstance(type)) return service;
    throw std::runtime_error(Format("No instance in DI cache for type {0}", type.FullName()));
}
