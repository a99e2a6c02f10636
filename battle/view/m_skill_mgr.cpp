#include "battle/view/m_skill_mgr.h"

REGISTER_COMPONENT(MSkillMgr);
