// Loads furniture from its archives.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

class Node;

// The original of a template, which has to be copied. It keeps its archive open.
using PropTemplate = std::shared_ptr<Node>;

struct IPropVariationLoader {
    virtual ~IPropVariationLoader() = default;
    // Null if there is no such furniture, or if its archive can't be loaded.
    virtual Routine LoadVariationTemplate(SharedVariation variation,
                                          EnumeratorResult<PropTemplate> result) = 0;
};
