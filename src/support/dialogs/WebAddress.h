// Opens what others have sent: web pages and files, in the player's browser and nothing else.
#pragma once
#include <string>

namespace support {
void OpenWebAddress(const std::string& address);
}
