// Customizables and their variations come and go with what shows them, while maps and caches hold
// on to them. "The very same one" is a comparison of these pointers.
#pragma once
#include <memory>

struct ICustomizable;
struct ICustomizableVariation;

using SharedCustomizable = std::shared_ptr<const ICustomizable>;
using SharedVariation = std::shared_ptr<const ICustomizableVariation>;
