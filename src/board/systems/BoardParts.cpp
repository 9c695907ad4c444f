/*
 * Raises the error for BoardParts::Get, naming the type that wasn't found.
 */
#include "BoardParts.h"

#include "foundation/records/type_name.h"

#include <stdexcept>

void BoardParts::FailMissing(const std::type_info& type) {
    throw std::logic_error("The board has no " + NameOf(type) + " yet");
}
