// All items that the service can give to players.
#pragma once
#include "economy/grants/ParsedItems.h"
#include "support/ISupportedAttachments.h"

namespace Catalogue {
const std::vector<AttachmentData>& All();

// Reads items such as "Inventory.Coin 100 Inventory.star 2". Fails if there are none, or if one of
// them can't be given.
ParsedItems ReadGifts(std::string_view line);
}  // namespace Catalogue
