// The legal pages that the game's settings lead to, with the files that they need.
#include "service/PlayerPages.h"
#include "service/Subject.h"

void AddLegalPages(Subject& subject) {
    for (const char* const file : {"privacy.html", "tos.html", "page.css", "icon.svg"})
        subject.Get(std::string("/legal/") + file, [file](const ServiceRequest& asked, Database&) {
            return PlayerPage(asked, file);
        });
}
