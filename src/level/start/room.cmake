game_module(LINKS board/model board/view/board board/view/goals boot/di cloud/sync economy/items engine/canvas engine/motion engine/node level/session
                  ui/toolkit ui/toolkit/languages ui/views/stack)
