game_module()
