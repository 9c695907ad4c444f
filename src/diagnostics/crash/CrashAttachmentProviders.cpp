#include "CrashAttachmentProviders.h"

#include "foundation/text/format.h"

#include <algorithm>
#include <stdexcept>

void CrashAttachmentDataProviderRegistry::Register(CrashAttachmentDataProvider provider) {
    if (std::ranges::count(providers_, provider.name, &CrashAttachmentDataProvider::name))
        throw std::invalid_argument(
            Format("Attachment with name {0} is already registered", provider.name));
    providers_.push_back(std::move(provider));
}
