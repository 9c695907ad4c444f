/*
 * Reports a part that the board lacks by throwing an exception with its class name.
 */
#include "BoardParts.h"

#include "ClassNumber.h"

#include <stdexcept>

void BoardParts::FailMissing(const std::type_info& type) {
    throw std::logic_error("The board has no " + FullClassName(type) + " yet");
}
