// Furniture lies in archives.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

class Node;

// The original of a template: copy it. As long as somebody keeps it, its archive stays open.
using PropTemplate = std::shared_ptr<Node>;

struct IPropVariationLoader {
    virtual ~IPropVariationLoader() = default;
    // None when there is no such thing, or its archive couldn't be fetched.
    virtual Routine LoadVariationTemplate(SharedVariation variation,
                                          EnumeratorResult<PropTemplate> result) = 0;
};
