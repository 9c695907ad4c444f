game_module(LINKS cloud/profiles economy/grants ui/toolkit ui/toolkit/labels ui/toolkit/languages ui/views/masks ui/views/widgets
                  ui/views/widgets/motion ui/views/widgets/texts
            LIBRARIES service_people)
