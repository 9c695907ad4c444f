// Gives out content that doesn't ship with the game.
#include "engine/files/roots.h"
#include "service/Subject.h"

void AddArchives(Subject& subject) {
    const auto speed = std::make_shared<int>(0);  // thousands of bytes a second; 0: at once
    subject.Get("/archives", [speed, folder = fileRoots.content + "/served"](
                                 const ServiceRequest& asked, Database&) {
        ServiceAnswer answer = FileBelow(folder, asked.path.substr(asked.path.rfind('/')));
        if (*speed && answer.status == 200)
            answer.heldBack = double(answer.text.size()) / (*speed * 1000.0);
        return answer;
    });
    subject.Action("Speed", "How fast archives come, in thousands of bytes a second; 0: at once",
                   {{"speed"}}, [speed](const Caller&, int wanted) -> Outcome {
                       if (wanted < 0) return std::unexpected("The speed is at least 0");
                       *speed = wanted;
                       return "";
                   });
}
