#include "activities/jigsaw/cutting/piece_info.h"
#include <stdexcept>

namespace jigsaw {

std::string SJointInfo::ToString() const
{
    constexpr const char* Types[] = {"Male", "Female"};
    constexpr const char* Positions[] = {"Top", "Left", "Right", "Bottom"};
    return std::string("JointType : ") + Types[int(_jointType)] +
           "\r\n JointPosition : " + Positions[int(_jointPosition)] +
           "\r\n JointWidth : " + std::to_string(_jointWidth) + "\r\n JointHeight : " + std::to_string(_jointHeight) +
           "\r\n";
}

bool SPieceInfo::AddJoint(SJointInfo joint)
{
    if (HaveJoint(joint._jointPosition))
        return false;
    _joints.push_back(joint);
    return true;
}

bool SPieceInfo::HasTab(EJointPosition position) const
{
    const std::optional<SJointInfo> joint = GetJoint(position);
    return joint && joint->_jointType == EJointType::Male;
}

std::optional<SJointInfo> SPieceInfo::GetJoint(EJointPosition position) const
{
    for (const SJointInfo& joint : _joints)
        if (joint._jointPosition == position)
            return joint;
    return {};
}

SJointInfo SPieceInfo::operator[](EJointPosition position) const
{
    const std::optional<SJointInfo> joint = GetJoint(position);
    return joint ? *joint : throw std::out_of_range("Joint with provided JointPosition not found");
}

std::string SPieceInfo::ToString() const
{
    std::string text = "Piece ID : " + std::to_string(_id) + "\n";
    for (const SJointInfo& joint : _joints)
        text += joint.ToString() + "\n";
    return text;
}

}
