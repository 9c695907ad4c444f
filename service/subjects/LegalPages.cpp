// The pages that the settings lead to.
#include "service/PlayerPages.h"
#include "service/Subject.h"

void AddLegalPages(Subject& subject) {
    static constexpr std::string_view path = "/legal";
    subject.Get(std::string(path), [](const ServiceRequest& asked, Database&) {
        return PlayerPage(asked, std::string_view(asked.path).substr(path.size()));
    });
}
