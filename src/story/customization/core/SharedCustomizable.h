// Customizables and their variations are created and destroyed with whatever shows them, while maps
// and caches still hold them. Compare these pointers to find out whether two are the same object.
#pragma once
#include <memory>

struct ICustomizable;
struct ICustomizableVariation;

using SharedCustomizable = std::shared_ptr<const ICustomizable>;
using SharedVariation = std::shared_ptr<const ICustomizableVariation>;
