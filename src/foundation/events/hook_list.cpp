#include "hook_list.h"

#include <stdexcept>

void ThrowHooksChanged() {
    throw std::logic_error("Hooks were added or removed while their list ran");
}
