game_module(LINKS cloud/profiles economy/grants ui/toolkit ui/toolkit/effects ui/toolkit/forms ui/toolkit/labels
                  ui/toolkit/languages ui/toolkit/lists ui/views/masks ui/views/toolkit ui/views/widgets
                  ui/views/widgets/motion ui/views/widgets/texts
            LIBRARIES service_people)
