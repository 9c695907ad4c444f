// The pages that the settings lead to, with what they need.
#include "service/PlayerPages.h"
#include "service/Subject.h"

void AddLegalPages(Subject& subject) {
    for (const char* const file : {"privacy.html", "tos.html", "page.css", "icon.svg"})
        subject.Get(std::string("/legal/") + file, [file](const ServiceRequest& asked, Database&) {
            return PlayerPage(asked, file);
        });
}
