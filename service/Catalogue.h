// All that the service can give to players.
#pragma once
#include "economy/grants/WrittenItems.h"
#include "support/ISupportedAttachments.h"

namespace Catalogue {
const std::vector<AttachmentData>& All();

// "Inventory.Coin 100 Inventory.star 2": at least one, and each can be given.
WrittenItems ReadGifts(std::string_view line);
}  // namespace Catalogue
