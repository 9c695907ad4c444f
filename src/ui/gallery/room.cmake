game_module(LINKS cloud/profiles economy/grants ui/flights ui/languages ui/toolkit ui/toolkit/effects ui/toolkit/forms
                  ui/toolkit/labels ui/toolkit/lists ui/toolkit/views ui/views/masks ui/views/widgets
                  ui/views/widgets/motion ui/views/widgets/texts
            LIBRARIES service_people)
