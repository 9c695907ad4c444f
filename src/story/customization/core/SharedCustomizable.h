// These pointers are shared, because maps and caches may still need customizables and variations
// after the things that show them were destroyed. To find out whether two are the same object,
// compare the pointers.
#pragma once
#include <memory>

struct ICustomizable;
struct ICustomizableVariation;

using SharedCustomizable = std::shared_ptr<const ICustomizable>;
using SharedVariation = std::shared_ptr<const ICustomizableVariation>;
