game_module(LINKS board/model board/view/board board/view/goals board/view/surfaces boot/configuration boot/di
                  economy/items engine/canvas engine/motion engine/node level/session ui/languages ui/toolkit
                  ui/views/effects ui/views/elements ui/views/stack ui/views/widgets/texts
            TESTS economy/times)
