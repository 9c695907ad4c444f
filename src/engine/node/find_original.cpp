#include "find_original.h"

#include "foundation/log/log.h"
#include "templates.h"

#include <set>

Node* FindOriginal(const std::string& path) {
    try {
        return Templates::Current().FindOriginal(path);
    } catch (const TemplateError& error) {
        static std::set<std::string> told;
        if (told.insert(path).second) Log::Error(LogCategory{"Templates"}, "{0}", error.what());
        return nullptr;
    }
}
